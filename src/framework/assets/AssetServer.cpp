/*
 * Joins the configured endpoint and a picture's path into an address; without either, the address
 * is empty.
 */
#include "framework/assets/AssetServer.h"

#include "framework/settings/Settings.h"

Text& AssetServer::Endpoint = BuildValue(Settings::Get("assets_endpoint"));

Text AssetServer::ImageUrl(const Text& path) {
    return Endpoint.empty() || path.empty() ? Text("") : Text(Endpoint + "/images/" + path + ".png");
}
