/*
 * Lets Declare.inc declare the types that Landmarks.def lists.
 */
#pragma once

#include "protocol/messages/ErrCode.h"
#include "protocol/messages/MapBasics.h"

#define SCHEMA_FILE "protocol/messages/Landmarks.def"
#include "protocol/schema/Declare.inc"
