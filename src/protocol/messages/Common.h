/*
 * Lets Declare.inc declare the types that Common.def lists.
 */
#pragma once

#define SCHEMA_FILE "protocol/messages/Common.def"
#include "protocol/schema/Declare.inc"
