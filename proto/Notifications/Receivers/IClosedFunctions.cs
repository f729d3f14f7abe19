using Zproto;

namespace Zservice;

/// <summary>Features that the player cannot use for now.</summary>
public interface IClosedFunctions
{
    void NotifyUserCloseFunction(NotifyFunctionParams? closed);

    void NotifyServerCloseFunction(NotifyFunctionParams? closed);
}
