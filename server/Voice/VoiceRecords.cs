/*
 * Takes spoken messages and reports over the web service and gives the messages out again by id.
 * The constructor registers the handlers; Keep and Report first ask find whose ticket the
 * Voice-Player header holds, and refuse with 403 if it is nobody's. Messages stay in memory, while
 * reports are also written to the kept files and read back at the start.
 */
using System.Security.Cryptography;
using System.Text;
using VexorServer.Keeping;
using VexorServer.Publisher;

namespace VexorServer.Voice;

/// <summary>Spoken messages, as long as the server lives, and what players report of each other.</summary>
sealed class VoiceRecords
{
    const int Most = 200, LongestRecord = 1 << 19, LongestReports = 1 << 20, LongestReport = 1000;
    const string Kind = "voice", File = "reports";

    readonly Dictionary<string, byte[]> records = [];
    readonly Queue<string> order = new();
    readonly KeptFiles kept;
    readonly Func<string, long?> find;
    byte[] reports;

    /// <param name="find">Whose ticket it is.</param>
    public VoiceRecords(WebService web, KeptFiles kept, Func<string, long?> find)
    {
        (this.kept, this.find) = (kept, find);
        reports = kept.Read(Kind, File) ?? [];
        web.Post("/voice/records", Keep, LongestRecord);
        // The last part of the path is the id; one that is unknown or has been pushed out gets
        // 404.
        web.Get("/voice/records/", request => records.TryGetValue(request.Path[(request.Path.LastIndexOf('/') + 1)..], out var record)
            ? WebAnswer.Of(record, "application/octet-stream") : WebAnswer.Refuse(404));
        web.Post("/voice/reports", Report, LongestReport);
    }

    long? Who(WebRequest request) => find(request.Headers["Voice-Player"] ?? "");

    WebAnswer Keep(WebRequest request)
    {
        if (Who(request) == null)
            return WebAnswer.Refuse(403);
        // Order and records hold the same ids, so the 201st message pushes out the oldest.
        if (order.Count == Most)
            records.Remove(order.Dequeue());
        // Player.Say accepts just this form, 32 lowercase hex digits, as a record.
        var id = RandomNumberGenerator.GetHexString(32, lowercase: true);
        order.Enqueue(id);
        records.Add(id, request.Body);
        return WebAnswer.Of(Encoding.ASCII.GetBytes(id), "text/plain");
    }

    WebAnswer Report(WebRequest request)
    {
        if (Who(request) is not { } who)
            return WebAnswer.Refuse(403);
        var line = $"{DateTime.UtcNow:O} {who} reports {request.Query["players"]}: {request.Text}";
        // Line breaks in the text become spaces, so each report stays one line.
        reports = [.. reports, .. Encoding.UTF8.GetBytes(line.ReplaceLineEndings(" ") + "\n")];
        // Above the limit the older half of the bytes goes.
        if (reports.Length > LongestReports)
            reports = reports[(reports.Length / 2)..];
        // The delayed write keeps this array, while later reports put a new one in the field.
        var all = reports;
        kept.Soon(() => kept.Write(Kind, File, all));
        return WebAnswer.Of([], "text/plain");
    }
}
