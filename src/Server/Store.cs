using Microsoft.Data.Sqlite;

namespace Zorvik.Server;

/// <summary>
/// The database. Each request is one transaction, one after the other, and what a transaction has written survives a
/// pulled plug.
/// </summary>
public sealed class Store : IDisposable
{
    const string Tables =
        """
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = FULL;
        PRAGMA foreign_keys = ON;

        CREATE TABLE IF NOT EXISTS accounts (
          number INTEGER PRIMARY KEY AUTOINCREMENT,
          email TEXT NOT NULL UNIQUE COLLATE NOCASE,
          password TEXT NOT NULL,
          player TEXT);                                   -- the id of the account's document
        CREATE TABLE IF NOT EXISTS tokens (
          digest TEXT PRIMARY KEY,
          kind TEXT NOT NULL,
          account INTEGER NOT NULL REFERENCES accounts ON DELETE CASCADE,
          ends INTEGER NOT NULL,                          -- in seconds since 1970
          source TEXT);                                   -- the refresh token from which an identity token comes
        CREATE TABLE IF NOT EXISTS attempts (
          what TEXT NOT NULL COLLATE NOCASE,
          time INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS documents (
          collection TEXT NOT NULL,
          id TEXT NOT NULL,
          created INTEGER NOT NULL,                       -- in ticks
          updated INTEGER NOT NULL,
          changed INTEGER NOT NULL,                       -- the last time that more than messages was written
          told INTEGER NOT NULL,                          -- the last time that messages were
          PRIMARY KEY (collection, id));
        CREATE TABLE IF NOT EXISTS fields (
          collection TEXT NOT NULL,
          id TEXT NOT NULL,
          name TEXT NOT NULL,
          value TEXT NOT NULL,                            -- as JSON, with its type
          PRIMARY KEY (collection, id, name),
          FOREIGN KEY (collection, id) REFERENCES documents ON DELETE CASCADE);
        CREATE TABLE IF NOT EXISTS mails (
          number INTEGER PRIMARY KEY AUTOINCREMENT,
          sender INTEGER,                                 -- the account that may withdraw it
          receiver TEXT NOT NULL,
          subject TEXT NOT NULL,
          text TEXT NOT NULL,
          due INTEGER NOT NULL,
          game TEXT,                                      -- the id of the document that it is about
          address TEXT);                                  -- from which it came

        CREATE INDEX IF NOT EXISTS tokensOfAccounts ON tokens (account, kind);
        CREATE INDEX IF NOT EXISTS ends ON tokens (ends);
        CREATE INDEX IF NOT EXISTS attemptsByName ON attempts (what, time);
        CREATE INDEX IF NOT EXISTS attemptsByTime ON attempts (time);
        CREATE INDEX IF NOT EXISTS namesInAnyCase ON fields (value ->> '$.stringValue' COLLATE NOCASE) WHERE name = 'name';
        CREATE INDEX IF NOT EXISTS firstSeats ON fields (value ->> '$.arrayValue.values[0].stringValue') WHERE name = 'playerIds';
        CREATE INDEX IF NOT EXISTS secondSeats ON fields (value ->> '$.arrayValue.values[1].stringValue') WHERE name = 'playerIds';
        CREATE INDEX IF NOT EXISTS newest ON documents (collection, updated);
        """;

    /// <summary>What older servers didn't keep, and how it begins there.</summary>
    static readonly (string table, string column, string beginning)[] later = [("mails", "address", "''")];

    readonly SqliteConnection connection;
    readonly Lock gate = new();

    public Store(string path)
    {
        if (!File.Exists(path)) ServerSettings.WritePrivately(path, []);
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = Tables;
        command.ExecuteNonQuery();
        Do(AddWhatCameLater);
    }

    static void AddWhatCameLater(Transaction transaction)
    {
        foreach (var (table, column, beginning) in later)
        {
            if (transaction.Number("SELECT COUNT(*) FROM pragma_table_info(?1) WHERE name = ?2", table, column) > 0) continue;

            transaction.Write($"ALTER TABLE {table} ADD COLUMN {column}");
            transaction.Write($"UPDATE {table} SET {column} = {beginning}");
        }
    }

    /// <summary>All of it happens, or, when it throws, nothing.</summary>
    public T Do<T>(Func<Transaction, T> work)
    {
        lock (gate)
        {
            using var transaction = connection.BeginTransaction();
            var result = work(new Transaction(connection, transaction));
            transaction.Commit();
            return result;
        }
    }

    public void Do(Action<Transaction> work) => Do(transaction =>
    {
        work(transaction);
        return 0;
    });

    public void Dispose()
    {
        lock (gate) connection.Dispose();
    }
}

/// <summary>What one request does in the database. In a statement, <c>?1</c> is the first value.</summary>
public sealed class Transaction(SqliteConnection connection, SqliteTransaction transaction)
{
    /// <summary>How many rows have changed.</summary>
    public int Write(string statement, params object?[] values)
    {
        using var command = Command(statement, values);
        return command.ExecuteNonQuery();
    }

    public List<T> Read<T>(string statement, Func<SqliteDataReader, T> row, params object?[] values)
    {
        using var command = Command(statement, values);
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(row(reader));
        return rows;
    }

    public long Number(string statement, params object?[] values) => Read(statement, row => row.GetInt64(0), values).FirstOrDefault();

    /// <summary>Whether the database has grown as large as its owner wants it.</summary>
    public bool IsFull(Limits limits) => limits.Megabytes < Number(
        "SELECT (page_count - freelist_count) * page_size >> 20 FROM pragma_page_count, pragma_freelist_count, pragma_page_size");

    SqliteCommand Command(string statement, object?[] values)
    {
        var command = connection.CreateCommand();
        command.Transaction = transaction;
        command.CommandText = statement;
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"?{i + 1}", values[i] ?? DBNull.Value);
        return command;
    }
}
