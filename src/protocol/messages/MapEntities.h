/*
 * Lets Declare.inc declare the types that MapEntities.def lists, after the headers for battles,
 * convoys, marches and troops.
 */
#pragma once

#include "protocol/messages/Battles.h"
#include "protocol/messages/Common.h"
#include "protocol/messages/Convoys.h"
#include "protocol/messages/Landmarks.h"
#include "protocol/messages/MapBasics.h"
#include "protocol/messages/Marches.h"
#include "protocol/messages/Troops.h"

#define SCHEMA_FILE "protocol/messages/MapEntities.def"
#include "protocol/schema/Declare.inc"
