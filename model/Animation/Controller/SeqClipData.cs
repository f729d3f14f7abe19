namespace Orvex.ZGame;

/// <summary>A step of a sequence: a clip if it names one, else a state.</summary>
readonly record struct SeqClipData(int State, Vector2 Param, string? ClipName, bool IsBlendable, bool StayLastFrame, float NormalizedTime);
