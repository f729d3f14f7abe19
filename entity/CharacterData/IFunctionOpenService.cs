using Zproto;

namespace Orvex.ZGame;

/// <summary>Which features of the game the player can use.</summary>
public interface IFunctionOpenService
{
    bool CheckFunctionOpen(int functionId);

    void NotifyServerCloseFunction(NotifyFunctionParams? vParam);

    void NotifyUserCloseFunction(NotifyFunctionParams? vParam);
}
