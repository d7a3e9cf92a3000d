/*
 * Lets Declare.inc declare the types that SaveRecord.def lists.
 */
#pragma once

#define SCHEMA_FILE "protocol/messages/SaveRecord.def"
#include "protocol/schema/Declare.inc"
