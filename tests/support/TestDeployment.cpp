/*
 * Adds the game server's public key to the configuration of the web services.
 */
#include "tests/support/TestDeployment.h"

Json TestDeployment::Configuration() const {
    Json configuration = services.Configuration();
    configuration.Set("server_public_key", TestGameServer::PublicKey());
    return configuration;
}
