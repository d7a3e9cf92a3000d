/*
 * Lets Declare.inc declare the types that Buildings.def lists.
 */
#pragma once

#include "protocol/messages/CityWalls.h"
#include "protocol/messages/ErrCode.h"

#define SCHEMA_FILE "protocol/messages/Buildings.def"
#include "protocol/schema/Declare.inc"
