#include "engine/draw/pictures/Bitmap.h"

#include <SDL_image.h>
#include <algorithm>
#include <memory>
#include <png.h>

namespace Engine
{

static bool Fits(uint32_t width, uint32_t height)
{
    return width > 0 && height > 0 && width <= Bitmap::MostPixels && height <= Bitmap::MostPixels;
}

static bool ReadPng(std::span<const uint8_t> file, Bitmap& bitmap)
{
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return false;
    std::unique_ptr<png_image, void (*)(png_image*)> freed(&image, &png_image_free);
    if (!Fits(image.width, image.height)) return false;

    image.format = PNG_FORMAT_RGBA;
    bitmap = {int(image.width), int(image.height), std::vector<uint8_t>(PNG_IMAGE_SIZE(image))};
    return png_image_finish_read(&image, nullptr, bitmap.Bytes.data(), -int(image.width) * 4, nullptr); // upside down
}

// JPEG readers reserve memory for the size that a file claims, so that is looked up first.
static bool JpegFits(std::span<const uint8_t> file)
{
    for (size_t i = 2; i + 9 < file.size() && file[i] == 0xff;)
    {
        uint8_t marker = file[i + 1];
        bool isFrame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
        if (isFrame) return Fits(uint32_t(file[i + 7] << 8 | file[i + 8]), uint32_t(file[i + 5] << 8 | file[i + 6]));
        i += 2 + size_t(file[i + 2] << 8 | file[i + 3]);
    }
    return false;
}

static bool ReadJpeg(std::span<const uint8_t> file, Bitmap& bitmap)
{
    if (!JpegFits(file)) return false;
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    std::unique_ptr<SDL_RWops, int (*)(SDL_RWops*)> source(SDL_RWFromConstMem(file.data(), int(file.size())), &SDL_RWclose);
    Surface read(IMG_LoadJPG_RW(source.get()), &SDL_FreeSurface);
    Surface rgba(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, &SDL_FreeSurface);
    if (!rgba) return false;
    size_t row = size_t(rgba->w) * 4;
    bitmap = {rgba->w, rgba->h, std::vector<uint8_t>(row * size_t(rgba->h))};
    for (int y = 0; y < rgba->h; ++y)
        std::copy_n(static_cast<const uint8_t*>(rgba->pixels) + y * rgba->pitch, row, bitmap.Bytes.data() + row * size_t(rgba->h - 1 - y));
    return true;
}

std::optional<Bitmap> Bitmap::Read(std::span<const uint8_t> file)
{
    Bitmap bitmap;
    bool isJpeg = file.size() > 2 && file[0] == 0xff && file[1] == 0xd8;
    if (isJpeg ? !ReadJpeg(file, bitmap) : !ReadPng(file, bitmap)) return {};
    for (size_t i = 0; i < bitmap.Bytes.size(); i += 4)
        if (unsigned alpha = bitmap.Bytes[i + 3]; alpha < 255)
            for (size_t k = i; k < i + 3; ++k) bitmap.Bytes[k] = uint8_t(bitmap.Bytes[k] * alpha / 255);
    return bitmap;
}

Bitmap Bitmap::Placeholder(int width, int height)
{
    Bitmap bitmap{width, height, std::vector<uint8_t>(size_t(width) * size_t(height) * 4, 255)};
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if ((x / 4 + y / 4) % 2) bitmap.Bytes[size_t(y * width + x) * 4 + 1] = 0;
    return bitmap;
}

bool Bitmap::Save(const std::string& file) const
{
    std::vector<uint8_t> opaque(size_t(Width) * size_t(Height) * 3);
    for (size_t i = 0; i < opaque.size(); ++i) opaque[i] = Bytes[i / 3 * 4 + i % 3];
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(Width);
    image.height = png_uint_32(Height);
    image.format = PNG_FORMAT_RGB;
    return png_image_write_to_file(&image, file.c_str(), 0, opaque.data(), -Width * 3, nullptr);
}

}
