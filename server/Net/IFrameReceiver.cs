namespace VexorServer.Net;

public interface IFrameReceiver
{
    /// <returns>Whether the client's turn ended in its midst: then it has to come again in the next step.</returns>
    bool OnFrame(Link link, Frame frame);

    void OnClosed(Link link);
}
