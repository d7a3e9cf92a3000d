/*
 * Lets Declare.inc declare the types that MapBasics.def lists.
 */
#pragma once

#include "protocol/messages/Common.h"

#define SCHEMA_FILE "protocol/messages/MapBasics.def"
#include "protocol/schema/Declare.inc"
