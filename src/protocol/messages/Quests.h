/*
 * Lets Declare.inc declare the types that Quests.def lists.
 */
#pragma once

#include "protocol/messages/ErrCode.h"

#define SCHEMA_FILE "protocol/messages/Quests.def"
#include "protocol/schema/Declare.inc"
