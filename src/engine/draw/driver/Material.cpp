#include "engine/draw/driver/Material.h"

#include "engine/draw/pictures/Texture.h"

#include <algorithm>

namespace Engine
{

std::unique_ptr<Material> Material::Make(std::string_view shader)
{
    auto material = std::make_unique<Material>();
    material->shader = shader;
    return material;
}

const Material* Material::Ordinary()
{
    static const Material* const ordinary = Make("picture").release();
    return ordinary;
}

Material::Value& Material::Slot(std::string_view name, int count)
{
    auto found = std::ranges::find(values, name, &Value::Name);
    if (found == values.end()) found = values.insert(found, {std::string(name), count, {}});
    found->Count = count;
    return *found;
}

void Material::SetFloat(std::string_view name, float value)
{
    Slot(name, 1).Floats[0] = value;
}

void Material::SetVector(std::string_view name, float x, float y, float z, float w)
{
    Slot(name, 4).Floats = {x, y, z, w};
}

void Material::SetColor(std::string_view name, Rgba color)
{
    SetVector(name, color.R, color.G, color.B, color.A);
}

void Material::SetMatrix(std::string_view name, const Matrix& matrix)
{
    Slot(name, 16).Floats = matrix;
}

void Material::SetTexture(std::string_view name, const Engine::Texture* texture)
{
    auto found = std::ranges::find(pictures, name, &Picture::Name);
    if (found == pictures.end()) found = pictures.insert(found, {std::string(name), {}});
    found->Texture = texture;
}

void Material::SetKeyword(std::string_view name, bool on)
{
    auto place = std::ranges::lower_bound(keywords, name);
    bool isOn = place != keywords.end() && *place == name;
    if (on && !isOn) keywords.insert(place, std::string(name));
    if (!on && isOn) keywords.erase(place);
}

float& Material::Place(std::string_view name)
{
    return Slot(name, 1).Floats[0];
}

float Material::Float(std::string_view name) const
{
    auto found = std::ranges::find(values, name, &Value::Name);
    return found == values.end() ? 0 : found->Floats[0];
}

}
