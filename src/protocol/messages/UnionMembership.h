/*
 * Lets Declare.inc declare the types that UnionMembership.def lists.
 */
#pragma once

#include "protocol/messages/ErrCode.h"
#include "protocol/messages/Player.h"
#include "protocol/messages/Unions.h"

#define SCHEMA_FILE "protocol/messages/UnionMembership.def"
#include "protocol/schema/Declare.inc"
