namespace Orvex.ZGame;

/// <summary>How much of a look the whole, the body, the head and the eyes take part in, and how far they may turn.</summary>
public readonly record struct LookAtParam(float weight_, float bodyWeight_, float headWeight_, float eyesWeight_, float clampWeight_);
