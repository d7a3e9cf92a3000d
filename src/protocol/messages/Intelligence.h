/*
 * Lets Declare.inc declare the types that Intelligence.def lists, after the player and research
 * headers.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/ErrCode.h"
#include "protocol/messages/MapBasics.h"
#include "protocol/messages/Player.h"
#include "protocol/messages/Research.h"

#define SCHEMA_FILE "protocol/messages/Intelligence.def"
#include "protocol/schema/Declare.inc"
