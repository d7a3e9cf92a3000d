/*
 * Lets Declare.inc declare the types that Unions.def lists.
 */
#pragma once

#include "protocol/messages/ErrCode.h"
#include "protocol/messages/Player.h"

#define SCHEMA_FILE "protocol/messages/Unions.def"
#include "protocol/schema/Declare.inc"
