#include "shop/store/StampBook.h"

#include "content/reading/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Json;

void StampBook::Count(int today)
{
    if (today > day) earlier = 0;
    int& counted = today < day ? earlier : day;
    const bool wasLost = today < day && today - counted > Most; // the clock had forgotten its date
    int days = counted > 0 && !wasLost ? std::clamp(today - counted, 0, Most) : 0;
    stamps = std::min(std::clamp(stamps, 0, Most) + days, Most);
    counted = std::max(counted, today);
}

std::optional<StampBook> StampBook::FromText(std::string_view text)
{
    Json json = Json::Read(text);
    if (!json.IsObject()) return std::nullopt;
    int stamps = std::clamp(json["stamps"].AsInt(), 0, Most);
    if (json["edition"].AsInt() < Edition) stamps = std::min(stamps * 5, Most);
    StampBook book{
        .stamps = stamps, .day = std::max(json["day"].AsInt(), 0), .earlier = std::max(json["earlier"].AsInt(), 0), .orders = {}};
    for (const Json& entry : json["orders"].Items())
    {
        StoreOrder order{entry["id"].AsText(), entry["sku"].AsText()};
        if (order.Id.empty() || order.Sku.empty())
            Log::Error("an order of the store can't be read: " + entry.Write());
        else
            book.orders.push_back(std::move(order));
    }
    return book;
}

std::string StampBook::ToText() const
{
    std::vector<Json> open;
    for (const StoreOrder& order : orders) open.push_back(Json().Set("id", order.Id).Set("sku", order.Sku));
    return Json().Set("edition", Edition).Set("stamps", stamps).Set("day", day).Set("earlier", earlier).Set("orders", open).Write();
}

// ---- The file ----

Result<StampBook> StampFile::Read() const
{
    bool isDamaged = false;
    for (const std::string& file : files)
    {
        std::string bytes;
        FileError error = Files::Read(file, bytes);
        if (error.IsMissing()) continue;
        if (error) return Result<StampBook>::Failed(error.Words());
        if (std::optional<StampBook> book = StampBook::FromText(bytes)) return *book;
        Log::Error("the stamps can't be read; they are set aside as " + file + ".damaged");
        Files::Replace(file, file + ".damaged");
        isDamaged = true;
    }
    StampBook book;
    if (isDamaged) book.stamps = 0; // only beginners get some for nothing
    return book;
}

Result<StampBook> StampFile::Write(StampBook book) const
{
    std::string text = book.ToText();
    if (FileError error = Files::WriteWhole(files.front(), text)) return Result<StampBook>::Failed(error.Words());
    if (FileError error = Files::WriteWhole(files.back(), text)) Log::Warn("there is no copy of the stamps: " + error.Words());
    return book;
}

Result<StampBook> StampFile::Open(int today) const
{
    Result<StampBook> book = Read();
    if (!book) return book;
    std::string before = book->ToText();
    book.Value->Count(today);
    return book->ToText() == before ? book : Write(*book);
}

Result<StampBook> StampFile::Pay(const StoreOrder& order, int stamps, int today) const
{
    Result<StampBook> book = Read();
    if (!book) return book;
    book.Value->Count(today);
    if (book->stamps < stamps) return Result<StampBook>::Failed("there are too few stamps");
    book.Value->stamps -= stamps;
    book.Value->orders.push_back(order);
    return Write(*book);
}

Result<StampBook> StampFile::Close(const std::string& order, int today) const
{
    Result<StampBook> book = Read();
    if (!book) return book;
    book.Value->Count(today);
    std::erase_if(book.Value->orders, [&](const StoreOrder& open) { return open.Id == order; });
    return Write(*book);
}

}
