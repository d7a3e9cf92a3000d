/*
 * Lets Declare.inc declare the types that MapMarkers.def lists.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/MapBasics.h"

#define SCHEMA_FILE "protocol/messages/MapMarkers.def"
#include "protocol/schema/Declare.inc"
