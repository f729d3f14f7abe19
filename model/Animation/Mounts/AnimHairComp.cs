namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class AnimHairComp() : AnimHairCompBase(new SceneMountTemplate());
