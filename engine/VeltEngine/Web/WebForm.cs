/*
 * Builds the multipart body that WebRequest.Post sends for a list of sections; each becomes one
 * part with its own headers.
 */
using System.Net.Http.Headers;
using System.Text;

namespace VeltEngine;

static class WebForm
{
    /// <summary>Names stand in quotes, as UTF-8: many servers read no other form.</summary>
    public static HttpContent From(List<FormSection> sections)
    {
        var form = new MultipartContent("form-data") { HeaderEncodingSelector = (_, _) => Encoding.UTF8 };
        foreach (var section in sections)
        {
            var part = new ByteArrayContent(section.Data);
            var file = section.FileName == null ? "" : $"; filename=\"{Escape(section.FileName)}\"";
            part.Headers.TryAddWithoutValidation("Content-Disposition", $"form-data; name=\"{Escape(section.Name)}\"{file}");
            // Without a type of its own a file goes out as application/octet-stream, while a plain
            // field gets no Content-Type.
            if ((section.ContentType ?? (section.FileName == null ? null : "application/octet-stream")) is { } type)
                part.Headers.ContentType = MediaTypeHeaderValue.Parse(type);
            form.Add(part);
        }
        return form;
    }

    /// <summary>
    /// A raw quote or line break would end the quoted name early: a"b becomes a%22b.
    /// </summary>
    static string Escape(string name) => name.Replace("\"", "%22").Replace("\r", "%0D").Replace("\n", "%0A");
}
