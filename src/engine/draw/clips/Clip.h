#pragma once

#include "engine/core/tweens/Tween.h"

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{

class Node;
struct Sprite;

// A short movement of a node and its children, built once in code and played by many:
//
//   Clip::Make("personDead", 0.8f)
//       .Place("body", {{0, {0, 0}}, {0.3f, {0, 6}, Ease::OutQuad}, {0.8f, {0, -40}, Ease::InQuad}})
//       .Picture("head", {{0, "head_open"}, {0.4f, "head_shut"}})
//       .Call(0.3f, [](Node& top) { Sound::Play("thud"); });
//
// Children are named by their path, the node itself by "". Each key says how the value gets there from the key before.
class Clip
{
public:
    struct Key
    {
        float At; // seconds
        TweenValue Value;
        Ease::Kind Ease = Ease::Linear;
    };
    struct Frame
    {
        float At;
        std::string Sprite;
    };
    struct Switch
    {
        float At;
        bool On;
    };

    static Clip& Make(std::string name, float seconds, bool loops = false); // replaces one of the same name
    static const Clip* Get(std::string_view name);                          // null when there is none; logged once

    Clip& Place(std::string_view child, std::initializer_list<Key> keys); // anchored position
    Clip& Scale(std::string_view child, std::initializer_list<Key> keys);
    Clip& Angle(std::string_view child, std::initializer_list<Key> keys);
    Clip& Color(std::string_view child, std::initializer_list<Key> keys); // of its graphic
    Clip& Alpha(std::string_view child, std::initializer_list<Key> keys); // of its canvas group, else of its graphic
    Clip& Picture(std::string_view child, std::initializer_list<Frame> frames);
    Clip& Active(std::string_view child, std::initializer_list<Switch> switches);
    Clip& Call(float at, std::function<void(Node&)> fn); // with the node that plays

    const std::string& Name() const { return name; }
    float Seconds() const { return seconds; }
    bool Loops() const { return loops; }

private:
    friend class ClipPlayer;
    enum class Kind : uint8_t
    {
        Place,
        Scale,
        Angle,
        Color,
        Alpha,
        Picture,
        Active
    };
    struct Track
    {
        std::string Child;
        Kind What;
        std::vector<Key> Keys;
        std::vector<Engine::Sprite*> Sprites; // for pictures, one a key
    };
    struct Moment
    {
        float At;
        std::function<void(Node&)> Fn;
    };
    Clip& Add(std::string_view child, Kind what, std::vector<Key> keys);

    std::string name;
    float seconds = 0;
    bool loops = false;
    std::vector<Track> tracks;
    std::vector<Moment> calls;
};

}
