#pragma once

// Brings configuration tables up to date from the copies that ship with the game, for a start without the server. Each
// copy is taken at most once.
namespace MigrationMgr {
void RunMigration();
void SetMigrationComplete(); // nothing is left to do, for the configuration is newer
}
