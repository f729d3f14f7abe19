namespace ZPhysx;

/// <summary>Hears of an actor or a collider that came or goes.</summary>
public delegate void HandleRemoveAddCallback(nint scene, ulong handle);
