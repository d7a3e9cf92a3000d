/*
 * Lets Declare.inc declare the types that Rallies.def lists, after the map headers.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/MapBasics.h"
#include "protocol/messages/MapEntities.h"

#define SCHEMA_FILE "protocol/messages/Rallies.def"
#include "protocol/schema/Declare.inc"
