#pragma once

#include <string>

// Where the game finds its servers and sends its players. Whoever publishes it puts the real ones here.
namespace ThornwakeIsland::Addresses
{

inline constexpr const char* LanguageUpdates = "https://texts.thornwake.example/update.php";

inline std::string ErrorReports; // where a game goes that can't start; empty: nowhere, and the log stays on the device

inline constexpr const char* Friends = "https://friends.thornwake.example/api.php";

inline constexpr const char* StorePage = "https://store.thornwake.example/details?id=com.thornwake.island";
inline constexpr const char* SequelStorePage = "https://store.thornwake.example/details?id=com.thornwake.island2";
inline constexpr const char* SocialPage = "https://social.thornwake.example/thornwakeisland";
inline constexpr const char* BlogPage = "https://blog.thornwake.example/thornwakeisland";
inline constexpr const char* Help = "https://thornwake.example/faq/";
inline constexpr const char* Guide = "https://guide.thornwake.example/";
inline constexpr const char* PrivacyPolicy = "https://thornwake.example/privacy";
inline constexpr const char* TermsOfUse = "https://thornwake.example/terms";
inline constexpr const char* SupportMail = "support@thornwake.example";
inline constexpr const char* Support = "mailto:support@thornwake.example?subject=Thornwake%20Island%20feedback";

}
