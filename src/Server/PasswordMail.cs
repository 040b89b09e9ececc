namespace Zorvik.Server;

/// <summary>The mail with a new password, in the language of whoever has asked for it. It quotes a button of the game.</summary>
public static class PasswordMail
{
    /// <param name="language">As the game names it, such as "FR"; English for an unknown one.</param>
    public static (string Subject, string Text) In(string language, string password)
    {
        var (subject, before, after) = language switch
        {
            "FR" => ("nouveau mot de passe",
                "Quelqu’un a demandé un nouveau mot de passe pour votre compte. Si c’est vous, connectez-vous à Quorvane dans l’heure avec celui-ci\u00A0:",
                "Il ne sert qu’une fois. Choisissez-en ensuite un nouveau dans le jeu, sous «\u00A0Profil\u00A0». Si ce n’était pas vous, vous n’avez rien à faire."),
            "SP" => ("contraseña nueva",
                "Alguien ha pedido una contraseña nueva para tu cuenta. Si has sido tú, inicia sesión en Quorvane antes de una hora con esta:",
                "Sirve una sola vez. Elige después una nueva en el juego, en «Perfil». Si no has sido tú, no tienes que hacer nada."),
            "IT" => ("nuova password",
                "Qualcuno ha chiesto una nuova password per il tuo account. Se eri tu, accedi a Quorvane entro un’ora con questa:",
                "Vale una volta sola. Poi scegline una nuova nel gioco, in «Profilo». Se non eri tu, non devi fare nulla."),
            "RU" => ("новый пароль",
                "Кто-то запросил новый пароль для вашей учётной записи. Если это были вы, войдите в Quorvane в течение часа с этим паролем:",
                "Он действует один раз. Затем выберите новый в игре, в окне «Профиль». Если это были не вы, ничего делать не нужно."),
            "CN" => ("新密码",
                "有人为你的账号申请了新密码。如果是你本人，请在一小时内用此密码登录Quorvane：",
                "它只能使用一次。登录后，请在游戏的“个人资料”中设置新密码。如果不是你本人，则无需理会。"),
            "JP" => ("新しいパスワード",
                "あなたのアカウントの新しいパスワードが求められました。ご本人の場合は、1時間以内にこのパスワードでQuorvaneにサインインしてください。",
                "使えるのは一度だけです。その後、ゲームの「プロフィール」で新しいパスワードを決めてください。心当たりがなければ、何もする必要はありません。"),
            _ => ("new password",
                "Somebody has asked for a new password for your account. If it was you, sign in to Quorvane within an hour with this one:",
                "It works once. Choose a new one then, in the game under \"Profile\". If it wasn't you, you needn't do anything."),
        };
        return ($"Quorvane - {subject}", $"{before}\n\n{password}\n\n{after}");
    }
}
