namespace Orvex;

/// <param name="PosId">-1 when none is configured</param>
public readonly record struct InteractionLoadInfo(int InteractionCfgId, int PosId, int ParentInteractionCfgId);
