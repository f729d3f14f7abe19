namespace VexorServer.Net;

public interface IFrameReceiver
{
    void OnFrame(Link link, Frame frame);

    void OnClosed(Link link);
}
