namespace Zservice;

/// <summary>What happens at set times, which needs the server's clock first.</summary>
public interface IEventSchedule
{
    /// <summary>Only the first call does something.</summary>
    void StartScheduler();
}
