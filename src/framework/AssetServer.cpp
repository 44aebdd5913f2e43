#include "framework/AssetServer.h"

#include "framework/Settings.h"

Text AssetServer::ImageUrl(const Text& path) {
    const Text server = Settings::Get("assets_endpoint");
    return server.empty() || path.empty() ? Text("") : Text(server + "/images/" + path + ".png");
}
