using System.Net;

namespace VexorServer.Publisher;

/// <summary>What all pages for players look like.</summary>
static class Pages
{
    /// <param name="html">Texts in it that came from outside are encoded.</param>
    public static WebAnswer Show(string title, string html) => WebAnswer.Page($$"""
        <!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{{WebUtility.HtmlEncode(title)}}</title>
        <style>
        body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #0b1026; color: #e3e9fb; font: 18px/1.5 system-ui, sans-serif }
        main { padding: 40px 56px; border: 1px solid #9db2e640; border-radius: 16px; background: #111a36; text-align: center; min-width: 300px }
        h1 { font-size: 26px; color: #ffe3bc; margin: 0 0 16px } .price { font-size: 34px; margin: 8px 0 24px }
        button, input { font: inherit; padding: 10px 28px; margin: 6px; border: 1px solid #9db2e688; border-radius: 10px; background: #34457f; color: #e8eeff }
        button { cursor: pointer } button.main { background: #f4c588; color: #1b1430 }
        </style><main><h1>{{WebUtility.HtmlEncode(title)}}</h1>{{html}}</main></html>
        """);
}
