#pragma once

#include "engine/core/Maths.h"
#include "engine/core/Ref.h"

#include <array>
#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{

class Texture;
using Matrix = std::array<float, 16>; // column after column

// A shader of assets/shaders/ with its values. Whoever makes one keeps it as long as something is drawn with it.
// Two objects that animate a value need a copy each.
class Material : public Trackable
{
public:
    static std::unique_ptr<Material> Make(std::string_view shader);

    // What pictures are drawn with when nobody says otherwise: for parts of a graphic that has a material of its own.
    static const Material* Ordinary();

    // Names as the shader has them, "_Progress" for example. Unknown ones do nothing.
    void SetFloat(std::string_view name, float value);
    void SetVector(std::string_view name, float x, float y = 0, float z = 0, float w = 0);
    void SetColor(std::string_view name, Rgba color);
    void SetTexture(std::string_view name, const Texture* texture);
    void SetMatrix(std::string_view name, const Matrix& matrix);
    void SetKeyword(std::string_view name, bool on); // a switch of the shader: "DISTORTION"

    float Float(std::string_view name) const; // 0 when it was never set
    float& Place(std::string_view name);      // where it lies, as long as the material lives: for tweens
    const std::string& Shader() const { return shader; }

private:
    friend class GlDrawer;
    struct Value
    {
        std::string Name;
        int Count; // floats: 1, 4 or 16
        Matrix Floats;
    };
    struct Picture
    {
        std::string Name;
        Ref<const Engine::Texture> Texture;
    };
    Value& Slot(std::string_view name, int count);

    std::string shader;
    std::deque<Value> values; // those that are there stay where they are
    std::vector<Picture> pictures;
    std::vector<std::string> keywords; // in alphabetical order
};

}
