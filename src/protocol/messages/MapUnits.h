/*
 * Lets Declare.inc declare the types that MapUnits.def lists, after the headers for convoys,
 * landmarks, entities and troops.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/Convoys.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/Landmarks.h"
#include "protocol/messages/MapBasics.h"
#include "protocol/messages/MapEntities.h"
#include "protocol/messages/Troops.h"

#define SCHEMA_FILE "protocol/messages/MapUnits.def"
#include "protocol/schema/Declare.inc"
