namespace DAraz.Pool;

/// <summary>Makes an object for a pool that has none to hand out.</summary>
public delegate IObjPooled CreatorFunc();
