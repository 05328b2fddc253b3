// Plays music, and all that is too long to be kept in memory: it is read on other threads, a few seconds ahead of what
// is heard.
#pragma once

#include "engine/audio/SoundSource.hpp"
#include "engine/base/Promise.hpp"

#include <deque>
#include <filesystem>

class SoundReader;
class Worker;

class LongSource : public SoundSource, public Owner
{
public:
    struct File
    {
        std::filesystem::path path;
        float seconds; // its whole length
        bool loops;
    };
    // The worker outlives it.
    LongSource(std::shared_ptr<SoundDevice> device, File file, Worker& worker);
    ~LongSource() override;

    void Start() override { Update(0); }
    void Update(float seconds) override;
    bool IsOver() const override { return _isAtEnd && _parts.empty(); }
    float GetTime() const override;
    void SetTime(float seconds) override;

private:
    using Part = std::shared_ptr<const SoundBuffer>;

    Promise<> ReadPart();
    void DropPlayed();
    void PlayOn();

    const std::shared_ptr<SoundDevice> _device;
    const File _file;
    Worker& _worker;

    std::shared_ptr<SoundReader> _reader; // used by one piece of work at a time
    std::deque<Part> _parts;              // what the device has of it
    float _begins = 0;                    // where the first of them begins, in seconds
    std::optional<float> _jump;           // to there, with the next part
    std::optional<float> _late = 0;       // seconds that it is late by; none once it is heard
    bool _isReading = false;
    bool _isAtEnd = false;
};
