#include "story/fight/FightStatusView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/driver/Material.h"
#include "engine/letters/Label.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char* Shine = "_MultiplyStrenght"; // of the needle, 0 to 1

void FightStatusView::Create()
{
    while (int(statuses.size()) < numStatuses)
        statuses.push_back(&container->AddChild("status" + std::to_string(statuses.size())).Add<Image>());
    for (; int(statuses.size()) > numStatuses; statuses.pop_back()) statuses.back()->Object->Destroy();
}

void FightStatusView::OnCreate()
{
    Create();
    swordMaterial = Material::Make("shine");
    sword->Get<Image>()->Material = swordMaterial.get();
    Refresh();
}

static void Write(Label& label, float value)
{
    label.SetText(std::to_string(int(std::floor(value))));
}

void FightStatusView::SetEnemySkill(float value)
{
    Write(*enemyStatsText, value);
}

void FightStatusView::SetPeopleSkill(float value)
{
    Write(*peopleStatsText, value);
}

void FightStatusView::SetRoll(float enemyChance)
{
    roll = enemyChance;
    Refresh();
}

int FightStatusView::IndexAt(float turns) const
{
    float count = float(statuses.size());
    return int(std::fmod(turns * count, count));
}

void FightStatusView::Refresh()
{
    int count = int(statuses.size());
    int border = std::clamp(int(std::floor((roll - 0.0001f) * float(count))) + 1, 1, count - 1); // the first of the party's
    int pointed = IndexAt(targetPosition);
    for (int i = 0; i < count; ++i)
    {
        Image& status = *statuses[size_t(i)];
        status.Picture = i >= border ? (i == pointed ? friendlyActiveSprite : friendlyInactiveSprite)
                                     : (i == pointed ? enemyActiveSprite : enemyInactiveSprite);
        status.SetNativeSize();
        float angle = (flip ? -2 : 2) * std::numbers::pi_v<float> * float(i) / float(count);
        status.Object->SetPosition({Round(std::sin(angle) * radius), Round(std::cos(angle) * radius)});
    }
}

void FightStatusView::AnimateRoll(float targetRoll, int numOfRotations, float duration)
{
    constexpr float FromTheBorder = 0.1f, Last = 0.9999f, ShineSeconds = 0.1f;
    swordMaterial->SetFloat(Shine, 0);
    if (std::abs(roll - targetRoll) < FromTheBorder) targetRoll += roll < targetRoll ? FromTheBorder : -FromTheBorder;
    targetRoll = std::clamp(targetRoll, 0.f, Last);

    if (spin.IsRunning()) targetPosition = currentRoll;
    spin.Kill();
    currentRoll = targetRoll;
    targetPosition = std::fmod(targetPosition, 1.f);
    sword->SetAngle(std::fmod(sword->Angle(), 360.f));

    float end = targetRoll + float(numOfRotations);
    float angle = (flip ? 360 : -360) * (float(IndexAt(end)) / float(statuses.size()) + float(numOfRotations));
    auto turn = [this](float turns)
    {
        targetPosition = turns;
        Refresh();
    };
    spin = Tweens::Sequence(this);
    spin.Insert(0, Tweens::Run(this, targetPosition, end, duration, {this, turn}).SetEase(Ease::OutBack));
    spin.Insert(0, Tweens::Rotate(sword, angle, duration).SetEase(Ease::OutBack));
    spin.Insert(std::max(duration - ShineSeconds, 0.f), Tweens::Value(swordMaterial.get(), Shine, 1, ShineSeconds));
    spin.OnEnd(this, [this] { swordMaterial->SetFloat(Shine, 0); });
}

}
