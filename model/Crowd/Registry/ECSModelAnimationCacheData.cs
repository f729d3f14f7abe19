namespace Orvex.ZGame;

/// <summary>A clip or a template, by hash, that is held as long as a state plays; zero for none.</summary>
public readonly record struct ECSModelAnimationCacheData(Hash128 clip, Hash128 template);
