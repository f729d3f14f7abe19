/*
 * Keeps three independent jump flags: automatic, ended and bounced; all start false.
 */
namespace Orvex.ZGame;

public struct JumpCtrlDataComponent
{
    public bool IsAutoJump;
    public bool IsJumpEnd;
    public bool IsBounced;
}
