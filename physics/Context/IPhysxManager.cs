namespace ZPhysx.Velt;

/// <summary>Looks after some of the objects in the default scene. They name it in the upper half of their user data.</summary>
public interface IPhysxManager
{
    void Init(uint managerId);
    uint ManagerId { get; }
    void PreSimulate();
    void PostSimulate();
    void CleanUp();
}
