using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using VeltEngine;

namespace COM.Corvane.PC;

partial class CorvaneRequest
{
    /// <summary>Not in releases, and never with what could be sent again.</summary>
    static void PrintRequest(string url, WebRequest request, IEnumerable<KeyValuePair<string, string>> headers, JsonObject? parameters)
    {
        if (CorvaneInitParam.GetParam()?.environment == "release")
            return;
        CorvaneDeviceUtil.Print($"""
            网络请求 code: {(request.ResponseCode == 0 ? NoConnection : request.ResponseCode)}， {url}

            请求头:
            {string.Join('\n', headers.Select(header => $"{header.Key}: {(IsOpen(header.Key) ? header.Value : "***")}"))}

            参数:
            {PublisherJson.Masked(parameters?.ToJsonString())}

            结果:
            {(request.Result == WebResult.Success ? PublisherJson.Masked(request.Text) : "")}
            """);
    }

    static bool IsOpen(string header) => header != "Authorization" && !PublisherJson.IsSecret(header);
}
