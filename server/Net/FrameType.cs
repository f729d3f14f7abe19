/*
 * Numbers the kinds of frames; Frame.Down adds 0x8000 to FrameDown when compressed.
 */
namespace VexorServer.Net;

public enum FrameType : ushort
{
    Call = 1,
    Notify = 2,
    Return = 3,
    Echo = 4,
    FrameUp = 5,
    FrameDown = 6,
    AckFrameUp = 7,
    AckFrameDown = 8,
    RewindFrame = 9,
    Terminate = 14,
}
