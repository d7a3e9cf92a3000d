/*
 * Lets Declare.inc declare the types that ActivityQuests.def lists.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/Quests.h"

#define SCHEMA_FILE "protocol/messages/ActivityQuests.def"
#include "protocol/schema/Declare.inc"
