using VeltEngine;

namespace Halvor.HLOD;

/// <summary>Marks an object that a proxy stands for.</summary>
public sealed class RMHLodDebugTagCom : VeltBehaviour;
