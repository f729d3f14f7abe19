namespace VeltEngine.Entities;

/// <summary>When some camera or light had the entity in view last. For those who have better things to do than to move what nobody sees.</summary>
public struct LastSeen : IComponent { public int Frame; }
