/*
 * Lets Declare.inc declare the types that ChatRooms.def lists.
 */
#pragma once

#include "protocol/messages/ErrCode.h"

#define SCHEMA_FILE "protocol/messages/ChatRooms.def"
#include "protocol/schema/Declare.inc"
