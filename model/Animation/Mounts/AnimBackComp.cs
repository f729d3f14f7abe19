namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class AnimBackComp() : AnimBackCompBase(new SceneMountTemplate());
