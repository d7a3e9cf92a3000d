/*
 * Lets Declare.inc declare the types that Convoys.def lists.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/Marches.h"

#define SCHEMA_FILE "protocol/messages/Convoys.def"
#include "protocol/schema/Declare.inc"
