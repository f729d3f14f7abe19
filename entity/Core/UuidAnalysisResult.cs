using Zproto;

namespace Orvex.ZGame;

/// <summary>What the uuid of an entity tells.</summary>
/// <param name="IsClient">made by this client</param>
/// <param name="IsSummon">true for templates too</param>
public readonly record struct UuidAnalysisResult(bool IsClient, EEntityType EntityType, bool IsSummon, long InstanceId);
