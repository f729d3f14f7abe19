/*
 * Keeps the previous stage beside the current one, with its entry time.
 */
using Zproto;

namespace Orvex.ZGame;

public struct RideStageComponent
{
    public ERideStage LastStage;
    public ERideStage Stage;
    public double EnterTime;
}
