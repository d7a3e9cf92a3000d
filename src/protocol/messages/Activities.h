/*
 * Lets Declare.inc declare the types that Activities.def lists.
 */
#pragma once

#include "protocol/messages/ActivityQuests.h"
#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"

#define SCHEMA_FILE "protocol/messages/Activities.def"
#include "protocol/schema/Declare.inc"
