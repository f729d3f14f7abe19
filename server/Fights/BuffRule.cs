using Zproto;

namespace VexorServer.Fights;

/// <param name="Seconds">0 until it is taken away</param>
/// <param name="Layers">the most that it grows to</param>
/// <param name="Attributes">what it adds to attributes of its host while it lasts</param>
sealed record BuffRule(int Id, float Seconds, int Layers, (EAttrType Id, int Value)[] Attributes);
