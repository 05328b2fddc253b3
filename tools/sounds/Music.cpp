#include "tools/sounds/Music.hpp"

#include "tools/sounds/Band.hpp"

namespace
{
constexpr float Behind = -23; // LUFS: behind what happens

// Between two rounds a land is left to its own sounds for a while: nobody tires of a tune that he waits for.

// A day in the saddle. G major: the tune, a second one over it, and the tune again; then only wind and larks; then a
// quieter song for the same road, and wind again. 84 bars, three and a half minutes.
std::array<Wave, 2> Prairie()
{
    constexpr std::string_view Tune =
        "B4:1 D5:1 B4:.5 A4:.5 G4:1   E4:1.5 G4:.5 B4:1.5 A4:.5   C5:1.5 B4:.5 G4:1 E4:1   "
        "F#4:1 E4:.5 F#4:.5 A4:2       B4:1 D5:1 E5:.5 D5:.5 B4:1   G4:1.5 A4:.5 B4:1 A4:.5 G4:.5 "
        "E4:1 G4:1 F#4:1 A4:1          G4:3 -:1";
    constexpr std::string_view TuneChords = "G Em C D G Em C/D G";
    constexpr std::string_view Thumb = "R1 . r 2 R 3 r 2";

    Piece piece(100, 4, 84);
    PlayGuitar(piece, "G G C G", {Thumb}, {0, 0.5f, -0.25f});
    PlayGuitar(piece, TuneChords, {Thumb}, {4, 0.5f, -0.25f});
    PlayGuitar(piece, "C G D G", {"R1 3 r2 3 R1 3 r2 1"}, {12, 0.5f, -0.25f});
    PlayGuitar(piece, "Em C G D Em C D D", {"R 3 r2 1 R 3 r2 1"}, {16, 0.5f, -0.25f});
    PlayGuitar(piece, TuneChords, {Thumb}, {24, 0.5f, -0.25f});
    // A second guitar strums softly where the first one is alone with the tune.
    PlayGuitar(piece, "Em C G D Em C D D", {". . 321 . . . 321 12", 0.3f, 0, 0.6f}, {16, 0.32f, 0.45f});
    PlayGuitar(piece, TuneChords, {". . 321 . . . 321 12", 0.3f, 0, 0.6f}, {24, 0.32f, 0.45f});

    PlayLead(piece, Lead::Harmonica, Tune, {4, 0.4f, 0.15f});
    PlayLead(piece, Lead::Whistle,
             "B4:2 E5:1.5 D5:.5      E5:1.5 D5:.5 C5:1 G4:1   D5:2 B4:1 G4:1          A4:3 -:1 "
             "B4:1 E5:1 F#5:.5 G5:1.5   E5:1.5 D5:.5 E5:1 C5:1   D5:1.5 E5:.5 D5:1 A4:1   F#4:1 A4:1 D5:2",
             {16, 0.17f, 0.1f});
    PlayLead(piece, Lead::Harmonica, Tune, {24, 0.4f, 0.15f});

    PlayBeat(piece, "k . s . k . s s", 28, {4, 0.45f, 0.1f});
    PlayBeat(piece, "c . . C c . . C", 8, {16, 0.35f, 0.5f});

    // From bar 40 on he rides slower. Only guitar and whistle, later the wood under them.
    constexpr std::string_view Song =
        "B4:2 E5:2             D5:1 C5:1 G4:2       B4:1.5 C5:.5 D5:2   A4:3 -:1 "
        "G4:1 B4:1 E5:2        E5:1 D5:1 C5:2       C5:1 B4:1 A4:1 C5:1   A4:1 F#4:1 D4:2";
    constexpr std::string_view SongChords = "Em C G D Em C Am D";
    constexpr std::string_view Slow = "R . 3 2 1 2 3 .";
    PlayGuitar(piece, "Em C G D", {Slow, 0.65f}, {40, 0.5f, -0.2f});
    PlayGuitar(piece, SongChords, {Slow, 0.65f}, {44, 0.5f, -0.2f});
    PlayGuitar(piece, "C G Am D C G D G", {"R 3 2 1 r 3 2 1", 0.6f}, {52, 0.5f, -0.2f});
    PlayGuitar(piece, SongChords, {Slow, 0.65f}, {60, 0.5f, -0.2f});
    PlayGuitar(piece, "C G D G", {"R . 3 . 2 . 1 .", 0.7f, 0, 3}, {68, 0.5f, -0.2f});
    PlayLead(piece, Lead::Whistle, Song, {44, 0.15f, 0.2f});
    PlayLead(piece, Lead::Harmonica,
             "E5:1.5 D5:.5 C5:2   D5:1 B4:1 G4:2       C5:1 E5:1 C5:1 A4:1   F#4:1 A4:1 D5:2 "
             "G4:1 C5:1 E5:2      D5:1.5 B4:.5 G4:2    A4:1 C5:1 B4:1 A4:1   G4:3 -:1",
             {52, 0.3f, 0.15f});
    PlayLead(piece, Lead::Wood, Song, {60, 0.3f, 0.3f});
    PlayBeat(piece, "k . . s . . s .", 16, {52, 0.3f, 0.1f});
    return piece.Finish(Behind, 0.16f);
}

constexpr std::string_view RanchChords = "D D G D Bm G A A D D G D G A D D G G D D Em A D D Bm G D A G A D D";

// An evening on the porch. D major, a slow waltz of 32 bars, and 16 in which one only hears who is there.
std::array<Wave, 2> Ranch()
{
    Piece piece(88, 3, 48);
    PlayGuitar(piece, RanchChords, {"R 3 2 1 2 3", 0.7f}, {0, 0.5f, -0.2f});
    PlayLead(piece, Lead::Whistle,
             "F#4:2 A4:1  D5:2 B4:1   B4:2 G4:1  A4:3   F#4:2 D4:1   G4:2 B4:1  A4:3   -:3 "
             "F#4:2 A4:1  D5:2 E5:1   D5:2 B4:1  A4:3   B4:1 A4:1 G4:1   E4:2 C#4:1   D4:3   -:3",
             {0, 0.13f, 0.2f});
    PlayLead(piece, Lead::Harmonica,
             "B4:2 D5:1   B4:1 A4:1 G4:1   A4:2 F#4:1   D4:3   G4:2 B4:1   A4:2 G4:1   F#4:3   -:3", {16, 0.33f, 0.2f});
    PlayBeat(piece, "k s s", 16, {16, 0.3f, 0.1f});
    return piece.Finish(Behind - 1, 0.22f);
}

// What the caretakers hum at work. It goes with the ranch's music, beat by beat, and is heard where they are.
std::array<Wave, 2> Caretakers()
{
    Piece piece(88, 3, 48);
    PlayLead(piece, Lead::Hum,
             "D4:2 F#4:1  A4:2 F#4:1   G4:2 B3:1   D4:3    D4:2 F#4:1  G4:2 D4:1   E4:2 C#4:1  A3:3 "
             "D4:2 F#4:1  A4:2 F#4:1   B4:2 G4:1   A4:3    G4:2 D4:1   E4:2 C#4:1  D4:3        -:3 "
             "G4:2 D4:1   B3:3         A3:2 D4:1   F#4:3   G4:2 E4:1   E4:2 C#4:1  D4:3        -:3 "
             "F#4:2 D4:1  G4:2 D4:1    F#4:3       E4:3    D4:2 B3:1   C#4:2 E4:1  D4:3        -:3",
             {0, 0.5f, 0});
    // On their own while the porch is silent.
    PlayLead(piece, Lead::Hum, "D4:2 F#4:1  A4:2 F#4:1   G4:2 B3:1   D4:3    D4:2 F#4:1  G4:2 D4:1   E4:2 C#4:1  D4:3",
             {36, 0.5f, 0});
    PlayBeat(piece, "k h h", 32, {0, 0.5f, 0});
    return piece.Finish(Behind + 2, 0.12f);
}

// Someone has drawn. A minor at a gallop, 32 bars.
std::array<Wave, 2> Fight()
{
    constexpr std::string_view Chords = "Am Am F E Am Am F E";
    constexpr std::string_view Gallop = "R . R R R . R r R . R R R . r r";
    constexpr std::string_view Duel =
        "A3:1.5 C4:.5 E4:2   D4:.5 C4:.5 B3:.5 C4:.5 A3:2   F3:1.5 A3:.5 C4:1 A3:1   G#3:1 B3:1 E4:2 ";

    Piece piece(132, 4, 32);
    for (const int bar : {0, 8, 16, 24})
        PlayGuitar(piece, bar == 16 ? "Dm Dm Am Am F G E E" : Chords, {Gallop, 0.75f, 0, 0.35f}, {bar, 0.6f, -0.2f});
    for (const int bar : {8, 12, 24, 28})
        PlayLead(piece, Lead::Twang, Duel, {bar, 0.5f, 0.3f});
    PlayLead(piece, Lead::Whistle,
             "A4:3 F4:1   D5:3 -:1   C5:3 A4:1   E5:3 -:1   A4:2 C5:2   B4:2 D5:2   E5:4   G#4:3 -:1", {16, 0.22f, 0});
    PlayBeat(piece, "t . . t . . t . t . . t . t t .", 32, {0, 0.35f, 0});
    PlayBeat(piece, ". . s . . . s . . . s . . . s s", 32, {0, 0.8f, 0.35f});
    PlayBeat(piece, ". . h . . . h .", 16, {16, 0.6f, -0.3f});
    return piece.Finish(Behind + 2, 0.14f);
}

// Heat, and nobody for miles. A minor, 28 slow bars with much room between the notes, and 12 of wind.
std::array<Wave, 2> Desert()
{
    Piece piece(84, 4, 40);
    PlayGuitar(piece, "Am Am F E Am Am F E Dm Am F E Am Am Dm Dm Am Am F E Am E Am Am F G Am E",
               {"R . 3 2 1 . 2 . R . 3 2 1 . . .", 0.45f}, {0, 0.5f, -0.2f});
    PlayLead(piece, Lead::Twang,
             "E3:3 F3:1   E3:4        A3:2 C4:2    B3:1 G#3:3   E3:3 F3:1   E3:4        C4:2 A3:2    G#3:4",
             {4, 0.4f, 0.25f});
    PlayLead(piece, Lead::Whistle,
             "A4:3 B4:.5 C5:.5   E5:4   D5:1.5 C5:.5 A4:2   F4:4   A4:3 C5:1   B4:1.5 A4:.5 E4:2   F4:2 A4:2   G#4:4",
             {12, 0.15f, 0.1f});
    PlayBeat(piece, "t . . . . . t . . . . . . . . .", 28, {0, 0.2f, 0});
    PlayBeat(piece, ". . . . s . . . . . . . s . s .", 28, {0, 0.5f, 0.4f});
    return piece.Finish(Behind, 0.3f);
}

// Thin air, and snow on the pines. D major, 32 bars of three, high on the neck, and 16 of snow.
std::array<Wave, 2> Mountains()
{
    Piece piece(92, 3, 48);
    PlayGuitar(piece, "Bm G D A Bm G D A G D Em A G D A A Bm G D A Bm G D A G A D D Em G D A",
               {"R 3 2 1 2 3", 0.6f, 0, 3}, {0, 0.5f, -0.25f});
    PlayLead(piece, Lead::Chime, "F#5:3 D5:3 A5:2 F#5:1 E5:3   F#5:3 B5:3 A5:2 D5:1 C#5:3", {8, 0.14f, 0.3f});
    PlayLead(piece, Lead::Harmonica,
             "D5:2 B4:1   D5:2 G4:1   F#4:2 A4:1   E4:3   D5:2 F#5:1   D5:2 B4:1   A4:2 F#4:1   E4:3 "
             "G4:2 B4:1   C#5:2 A4:1  D5:3         -:3",
             {16, 0.3f, 0.1f});
    return piece.Finish(Behind - 1, 0.35f);
}

// Something moves in the green. E minor, 36 bars of wood and drums, and 14 in which it listens.
std::array<Wave, 2> Jungle()
{
    constexpr std::string_view Below = "E4:.5 B4:.5 G4:.5 B4:.5 E4:.5 B4:.5 D5:.5 B4:.5 ";
    Piece piece(108, 4, 50);
    for (int bar = 0; bar < 36; bar += 4)
    {
        PlayLead(piece, Lead::Wood, Below, {bar, 0.3f, -0.35f});
        PlayLead(piece, Lead::Wood, Below, {bar + 1, 0.3f, -0.35f});
        PlayLead(piece, Lead::Wood, "C4:.5 G4:.5 E4:.5 G4:.5 C4:.5 G4:.5 B4:.5 G4:.5 ", {bar + 2, 0.3f, -0.35f});
        PlayLead(piece, Lead::Wood, "D4:.5 A4:.5 F#4:.5 A4:.5 D4:.5 A4:.5 F#4:.5 A4:.5", {bar + 3, 0.3f, -0.35f});
    }
    PlayGuitar(piece, "Em Em C D Em Em C D Em Em C D Em Em C D", {"R . . R . . r . R . . R . r . .", 0.8f, 0, 0.6f},
               {4, 0.5f, 0});
    PlayGuitar(piece, "Em Em C D Em Em C D", {"R . . R . . r . R . . R . r . .", 0.8f, 0, 0.6f}, {28, 0.5f, 0});
    for (const int bar : {8, 28})
        PlayLead(
            piece, Lead::Whistle,
            "B4:1.5 D5:.5 E5:2   G5:1 E5:1 D5:2   E5:1.5 D5:.5 C5:2   A4:3 -:1   B4:1.5 D5:.5 E5:2   D5:1 B4:1 G4:2   "
            "C5:2 E4:2   F#4:3 -:1",
            {bar, 0.15f, 0.2f});
    PlayBeat(piece, "t . . t . . t . t . t . . t . .", 32, {4, 0.22f, 0.1f});
    PlayBeat(piece, "s . s s s . s s s . s s s . s s", 36, {0, 0.35f, 0.45f});
    return piece.Finish(Behind, 0.2f);
}

// Below the ground one hears oneself. A minor, 16 very slow bars, and 6 of drips.
std::array<Wave, 2> Cave()
{
    Piece piece(60, 4, 22);
    PlayGuitar(piece, "Am Am F F Dm Dm E E Am Am F F Dm E Am Am", {"R . . . . . 3 . . . 2 . . . . .", 0.7f, 0, 4},
               {0, 0.5f, -0.2f});
    PlayLead(piece, Lead::Chime, "E5:6 C5:2 A4:8 F5:6 D5:2 B4:8 E5:6 C5:2 A4:8 D5:4 G#4:4 A4:8", {0, 0.1f, 0.35f});
    PlayLead(piece, Lead::Twang, "A2:8 F2:8 D3:8 E3:8", {8, 0.3f, 0.1f});
    PlayBeat(piece, "t . . . . . . .", 16, {0, 0.2f, 0});
    return piece.Finish(Behind - 1, 0.6f);
}

constexpr Composition Pieces[] = {{"prairie", Prairie}, {"ranch", Ranch},   {"caretakers", Caretakers},
                                  {"fight", Fight},     {"desert", Desert}, {"mountains", Mountains},
                                  {"jungle", Jungle},   {"cave", Cave}};
} // namespace

std::span<const Composition> GetMusic()
{
    return Pieces;
}
