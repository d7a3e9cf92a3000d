/*
 * Lets Declare.inc declare the types that CityDefense.def lists.
 */
#pragma once

#include "protocol/messages/ErrCode.h"
#include "protocol/messages/MapBasics.h"
#include "protocol/messages/MapEntities.h"

#define SCHEMA_FILE "protocol/messages/CityDefense.def"
#include "protocol/schema/Declare.inc"
