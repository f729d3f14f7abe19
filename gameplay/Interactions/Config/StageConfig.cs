namespace Orvex.ZGame.Interaction;

/// <summary>What is done at the same time.</summary>
public sealed record StageConfig(List<ActionConfig> ActionConfigs);
