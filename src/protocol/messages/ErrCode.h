/*
 * Lets Declare.inc declare the types that ErrCode.def lists.
 */
#pragma once

#define SCHEMA_FILE "protocol/messages/ErrCode.def"
#include "protocol/schema/Declare.inc"
