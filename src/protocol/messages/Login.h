/*
 * Lets Declare.inc declare the types that Login.def lists.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/Player.h"

#define SCHEMA_FILE "protocol/messages/Login.def"
#include "protocol/schema/Declare.inc"
