namespace ZPhysx;

/// <summary>Stands for a collider.</summary>
public interface IColliderWrap;
