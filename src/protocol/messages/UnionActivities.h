/*
 * Lets Declare.inc declare the types that UnionActivities.def lists, after the quest header.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/Items.h"
#include "protocol/messages/Quests.h"

#define SCHEMA_FILE "protocol/messages/UnionActivities.def"
#include "protocol/schema/Declare.inc"
