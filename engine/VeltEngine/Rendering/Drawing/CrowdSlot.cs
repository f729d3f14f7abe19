namespace VeltEngine;

/// <summary>Where shaders find one in a crowd, in rows of the <see cref="VertexMemory"/>.</summary>
/// <param name="Values">of the material; the highest bit is set where no shadow falls</param>
readonly record struct CrowdSlot(uint Bones, uint Values);
