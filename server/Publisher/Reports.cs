using System.Globalization;
using System.Text;
using System.Text.Json;
using VexorServer.Keeping;

namespace VexorServer.Publisher;

/// <summary>Keeps what players and testers report, each in a folder of its own.</summary>
sealed class Reports
{
    const int LargestReport = 32 << 20, MostInMinute = 20;
    const string Kind = "reports";

    readonly KeptFiles kept;
    readonly TimeProvider clock;
    int taken;

    public Reports(WebService web, KeptFiles kept, TimeProvider clock)
    {
        (this.kept, this.clock) = (kept, clock);
        if (kept.Folder != null)
            web.Post("/report", Take, LargestReport, MostInMinute);
    }

    async Task<WebAnswer> Take(WebRequest request)
    {
        if (await Task.Run(() => MultipartBody.Read(request.Headers["Content-Type"], request.Body)) is not { Count: > 0 } parts)
            return WebAnswer.Refuse(400);
        var folder = $"{Kind}/{clock.GetUtcNow().ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}-{++taken}";
        return await kept.Soon(() => Write(folder, parts)) ? WebAnswer.Of([], "text/plain") : WebAnswer.Refuse(507);
    }

    void Write(string folder, List<MultipartBody.Part> parts)
    {
        var texts = new Dictionary<string, string>();
        foreach (var part in parts)
        {
            if (part.FileName == null)
                texts[part.Name] = Encoding.UTF8.GetString(part.Data.Span);
            else if (part is { Name: "log", FileName: "log.dat" } or { Name: "img", FileName: "img.png" })
                kept.WriteFile(folder, part.FileName, part.Data.Span);
        }
        kept.WriteFile(folder, "report.json", JsonSerializer.SerializeToUtf8Bytes(texts, new JsonSerializerOptions { WriteIndented = true }));
    }
}
