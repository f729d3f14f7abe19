using System.Net.Http.Headers;
using System.Text;

namespace VexorServer.Publisher;

/// <summary>The parts of a form that carries files.</summary>
static class MultipartBody
{
    public sealed record Part(string Name, string? FileName, ReadOnlyMemory<byte> Data);

    /// <returns>null for anything else, or a form that was cut off</returns>
    public static List<Part>? Read(string? contentType, byte[] body)
    {
        if (!MediaTypeHeaderValue.TryParse(contentType, out var type) || type.MediaType != "multipart/form-data"
            || type.Parameters.FirstOrDefault(parameter => parameter.Name == "boundary")?.Value?.Trim('"') is not { Length: > 0 } boundary)
            return null;
        var border = Encoding.ASCII.GetBytes("--" + boundary);
        var parts = new List<Part>();
        for (var at = body.AsSpan().IndexOf(border); at >= 0;)
        {
            at += border.Length;
            if (body.AsSpan(at).StartsWith("--"u8))
                return parts;
            var head = body.AsSpan(at).IndexOf("\r\n\r\n"u8);
            var length = head < 0 ? -1 : body.AsSpan(at + head + 4).IndexOf([.. "\r\n"u8, .. border]);
            if (length < 0 || Describe(Encoding.UTF8.GetString(body, at, head)) is not { } place)
                return null;
            at += head + 4;
            parts.Add(new(place.Name!.Trim('"'), place.FileName?.Trim('"'), body.AsMemory(at, length)));
            at += length + 2;
        }
        return null;
    }

    static ContentDispositionHeaderValue? Describe(string head)
    {
        const string wanted = "Content-Disposition:";
        foreach (var line in head.Split("\r\n"))
            if (line.StartsWith(wanted, StringComparison.OrdinalIgnoreCase) && ContentDispositionHeaderValue.TryParse(line[wanted.Length..], out var place) && place.Name != null)
                return place;
        return null;
    }
}
