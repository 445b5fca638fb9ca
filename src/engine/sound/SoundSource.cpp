#include "engine/sound/SoundSource.h"

namespace Engine
{

void SoundSource::Play()
{
    playing.Stop();
    playing = Loop ? Sound::Loop(Clip, Volume) : Sound::Play(Clip, Volume);
}

void SoundSource::Stop()
{
    playing.Stop();
}

void SoundSource::PlayOnce(std::string_view clip)
{
    Sound::Play(clip, Volume);
}

}
