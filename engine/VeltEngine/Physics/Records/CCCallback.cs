namespace ZPhysx;

/// <summary>Hears of a collider that came into a trigger or left it.</summary>
public delegate void CCCallback(nint scene, ulong triggerCollider, ulong otherCollider);
