/*
 * Marks the start and the end of opening a view by name.
 */
namespace Orvex.ZGame;

public interface IUIOpenProfilerService
{
    void StartOpenRecord(string viewName);
    void StopOpenRecord(string viewName);
}
