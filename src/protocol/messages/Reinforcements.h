/*
 * Lets Declare.inc declare the types that Reinforcements.def lists.
 */
#pragma once

#include "protocol/messages/ErrCode.h"
#include "protocol/messages/Rallies.h"

#define SCHEMA_FILE "protocol/messages/Reinforcements.def"
#include "protocol/schema/Declare.inc"
