using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Chooses and changes what is streamed, once a frame.</summary>
[InGroup(typeof(SimulationGroup))]
public sealed class StreamingSystemGroup : SystemGroup;
