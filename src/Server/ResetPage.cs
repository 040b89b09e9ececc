using System.Net;
using System.Text;

namespace Zorvik.Server;

/// <summary>The page behind the link of a mail, on which a player chooses a new password.</summary>
static class ResetPage
{
    public static IResult Show(string code, string problem = "") => Page(
        $"""
        <p>{WebUtility.HtmlEncode(problem)}</p>
        <form method="post" action="/reset">
          <input type="hidden" name="code" value="{WebUtility.HtmlEncode(code)}">
          <label>New password <input type="password" name="password" autocomplete="new-password" autofocus required minlength="6"></label>
          <button>Save</button>
        </form>
        """);

    public static IResult Choose(Accounts accounts, string code, string password)
    {
        try
        {
            accounts.ChoosePassword(code, password);
            return Page("<p>Your new password is saved. You can now sign in with it.</p>");
        }
        catch (Refusal refusal)
        {
            return refusal.Message.StartsWith("WEAK_PASSWORD")
                ? Show(code, "Please choose a longer password.")
                : Page("<p>This link is not valid any more. Ask for a new one in the game.</p>");
        }
    }

    static IResult Page(string content) => Results.Text(
        $$"""
        <!doctype html>
        <html lang="en">
        <head>
          <meta charset="utf-8">
          <meta name="viewport" content="width=device-width">
          <meta name="referrer" content="no-referrer">
          <title>Quorvane</title>
          <style>
            body { font: 18px sans-serif; background: #10171e; color: #e8e2d2; max-width: 26em; margin: 4em auto; padding: 0 1em }
            h1 { font-family: serif; font-weight: normal; color: #c8a45c }
            input, button { font: inherit; display: block; margin: .5em 0 1em; padding: .4em .8em }
          </style>
        </head>
        <body><h1>Quorvane</h1>{{content}}</body>
        </html>
        """, "text/html", Encoding.UTF8);
}
