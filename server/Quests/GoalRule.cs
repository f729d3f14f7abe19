using Zproto;

namespace VexorServer.Quests;

/// <summary>Something that has to happen so many times.</summary>
/// <param name="Scene">0 for any</param>
/// <param name="Targets">kinds or places that count</param>
/// <param name="Flow">what is talked about</param>
sealed record GoalRule(ETargetType Type, int Count, int Scene, int[] Targets, int Flow);
