/*
 * Lets Declare.inc declare the types that Troops.def lists, after the battle and march headers.
 */
#pragma once

#include "protocol/messages/Battles.h"
#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/MapBasics.h"
#include "protocol/messages/Marches.h"

#define SCHEMA_FILE "protocol/messages/Troops.def"
#include "protocol/schema/Declare.inc"
