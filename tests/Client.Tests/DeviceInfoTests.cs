/*
 * Loads the device settings from a local HTTP listener that fails once and then answers. Answer
 * serves the prepared replies in the background and notes each request, while the test steps the
 * engine until the load ends. Dispose clears the static settings that the load has filled.
 */
using System.Net;
using Orvex.Core;
using VeltEngine;

namespace Client.Tests;

public sealed class DeviceInfoTests : IDisposable
{
    readonly HttpListener service;

    public DeviceInfoTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        service = WebListener.Start(out var address);
        // The client appends to the domain as it stands, so "game" turns into "/game_deviceinfo"
        // in the requests.
        GameContext.Domain = address + "game";
    }

    public void Dispose()
    {
        service.Close();
        GameContext.Domain = "";
        GameContext.DeviceData = null;
        EngineHost.Stop();
    }

    [Fact]
    public void The_entry_service_is_asked_again_until_it_answers()
    {
        var requests = Answer((500, ""), (200, """{ "AppReviewStatus": true, "deviceModelWhitelist": ["A1"], "AurixWebURL": "https://pay" }"""));

        var load = GameContext.LoadGameDevicesData();
        // Each step passes a tenth of a second of engine time, so the client can go on from the
        // failed request to the next.
        Wait.Until(() => load.Status != VeltTaskStatus.Pending, () => EngineHost.Step(0.1f));

        Assert.Equal(VeltTaskStatus.Succeeded, load.Status);
        Assert.Equal(["A1"], GameContext.DeviceData!.deviceModelWhitelist!);
        // The reply has no address for friends, which has to read as empty rather than null.
        Assert.Equal((true, "https://pay", ""), (GameContext.IsUnderReview, GameContext.AurixWebURL, GameContext.HalcyraFriendsURL));
        Assert.All(requests, request => Assert.Equal("/game_deviceinfo " + GameContext.AppVersion, request));
    }

    /// <summary>
    /// Gives one reply per request, in the order of the arguments.
    /// </summary>
    List<string> Answer(params (int Status, string Text)[] answers)
    {
        var requests = new List<string>();
        Task.Run(async () =>
        {
            foreach (var (status, text) in answers)
            {
                var context = await service.GetContextAsync();
                // Noted before the reply goes out, so the list is complete by the time the client
                // has its answer.
                requests.Add($"{context.Request.RawUrl} {context.Request.Headers["version"]}");
                context.Response.StatusCode = status;
                await using (var writer = new StreamWriter(context.Response.OutputStream))
                    await writer.WriteAsync(text);
            }
        });
        return requests;
    }
}
