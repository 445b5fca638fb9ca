#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"

namespace ThornwakeIsland
{

// Joins the game with an account that the player has somewhere. SocialManager holds all of them.
class BaseConnection : public Engine::Component
{
public:
    bool isEnabled = true; // set by the scene

    // The game is about to begin. Called again when another one is loaded.
    virtual void Init() = 0;

    virtual bool IsConnected() const = 0; // the service answers
    virtual bool IsLoggedIn() const = 0;
    virtual void Connect() = 0; // the player wants to log in
    virtual void Logout() = 0;

    Engine::Event<> OnUpdate; // something of the above has changed
};

}
