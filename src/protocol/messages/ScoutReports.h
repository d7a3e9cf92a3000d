/*
 * Lets Declare.inc declare the types that ScoutReports.def lists, after the intelligence and
 * research headers.
 */
#pragma once

#include "protocol/messages/Common.h"
#include "protocol/messages/Convoys.h"
#include "protocol/messages/Intelligence.h"
#include "protocol/messages/Items.h"
#include "protocol/messages/Research.h"

#define SCHEMA_FILE "protocol/messages/ScoutReports.def"
#include "protocol/schema/Declare.inc"
