/*
 * Lets Declare.inc declare the types that Research.def lists.
 */
#pragma once

#include "protocol/messages/ErrCode.h"

#define SCHEMA_FILE "protocol/messages/Research.def"
#include "protocol/schema/Declare.inc"
