namespace ZAdareIO;

partial class ZAsyncIOHandler
{
    /// <summary>Seconds of real time between two submits.</summary>
    const double SubmitInterval = 0.05;

    /// <summary>Runs until the sound engine stops.</summary>
    public async VeltTask StartAsync(CancellationToken token)
    {
        _cancellation = token;
        var last = Time.RealtimeSinceStartupDouble;
        while (!token.IsCancellationRequested)
        {
            await VeltTask.NextFrame();
            if (Time.RealtimeSinceStartupDouble - last <= SubmitInterval)
                continue;
            last = Time.RealtimeSinceStartupDouble;
            try
            {
                Submit(token);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "audio io error");
                Terminate();
            }
        }
    }
}
