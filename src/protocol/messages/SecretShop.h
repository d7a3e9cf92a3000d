/*
 * Lets Declare.inc declare the types that SecretShop.def lists.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"

#define SCHEMA_FILE "protocol/messages/SecretShop.def"
#include "protocol/schema/Declare.inc"
