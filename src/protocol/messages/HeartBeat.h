/*
 * Lets Declare.inc declare the types that HeartBeat.def lists.
 */
#pragma once

#define SCHEMA_FILE "protocol/messages/HeartBeat.def"
#include "protocol/schema/Declare.inc"
