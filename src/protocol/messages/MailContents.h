/*
 * Lets Declare.inc declare the types that MailContents.def lists, after the report headers.
 */
#pragma once

#include "protocol/messages/BattleReports.h"
#include "protocol/messages/Common.h"
#include "protocol/messages/MailBoxes.h"
#include "protocol/messages/ScoutReports.h"

#define SCHEMA_FILE "protocol/messages/MailContents.def"
#include "protocol/schema/Declare.inc"
