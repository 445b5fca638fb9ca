#include "settings/Links.h"

#include "content/language/Localization.h"
#include "engine/device/App.h"
#include "ui/messages/ToastView.h"

namespace ThornwakeIsland
{

// As somebody would write it down: without "https://", and without what a mail begins with.
static std::string Readable(const std::string& address)
{
    size_t begin = address.find(':') + 1;
    while (begin < address.size() && address[begin] == '/') ++begin;
    return address.substr(begin, address.find('?') - begin);
}

void Links::Open(const std::string& address)
{
    constexpr int OutsideTheGame = 46081;
    Engine::App::OpenLink(address);
    ToastView::AddToastMessage(Localization::Format(OutsideTheGame, {Readable(address)}), 5);
}

}
