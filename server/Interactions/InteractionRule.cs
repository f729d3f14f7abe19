namespace VexorServer.Interactions;

/// <param name="Range">metres</param>
/// <param name="Cooldown">seconds</param>
sealed record InteractionRule(int Id, bool ToServer, float Range, bool IsMore, int Cooldown, bool NeedsInsight, StageRule[] Stages);
