/*
 * Lets Declare.inc declare the types that City.def lists.
 */
#pragma once

#include "protocol/messages/Buildings.h"
#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"

#define SCHEMA_FILE "protocol/messages/City.def"
#include "protocol/schema/Declare.inc"
