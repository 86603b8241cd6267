namespace Quillmark;

using System.Text.Json;

/// <summary>Keeps receipts of purchases until the server has confirmed them, whatever happens in between.</summary>
public static class BillManager
{
    public sealed record BillData(int type, string? billData, string? orderid, string? key);

    static readonly OrderedDictionary<string, BillData> bills = [];

    static BillManager() => World.OnReset(static () =>
    {
        bills.Clear();
        BILL_KEY = "";
    });

    /// <summary>Preference that lists the pending receipts of one account on one server.</summary>
    public static string BILL_KEY { get; private set; } = "";

    /// <summary>After the login: what is still pending is sent again.</summary>
    public static void Init(int serverID, int userID)
    {
        // Reported before anybody had logged in: they belong to whoever logs in now.
        var early = BILL_KEY == "" ? bills.ToArray() : [];
        BILL_KEY = $"{serverID}|{userID}";
        bills.Clear();
        foreach (var id in Preferences.GetString(BILL_KEY).Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (Read(id) is { } bill)
                bills[id] = bill;
        foreach (var (id, bill) in early)
            bills.TryAdd(id, bill);
        if (early.Length > 0)
            SaveList();
        foreach (var bill in bills.Values.ToArray())
            Send(bill);
    }

    /// <summary>Stored first, then sent: a break in between costs nobody a purchase.</summary>
    public static void ReceiveBill(string billID, int type, string? billData, string? orderid, string? key)
    {
        var bill = new BillData(type, billData, orderid, key);
        if (bills.ContainsKey(billID))
            Util.LogError("AddBill Error! billID : " + billID);
        else if (billID == "" || billID.Contains(';') || billID == BILL_KEY || Preferences.Has(billID) && Read(billID) == null)
            Util.LogError($"\"{billID}\" can't name a receipt");
        else
        {
            bills[billID] = bill;
            Preferences.Set(billID, JsonSerializer.Serialize(bill));
            SaveList();
        }
        Send(bill);
    }

    public static void FinishBill(string billID)
    {
        if (!bills.Remove(billID))
            return;
        Preferences.Delete(billID);
        SaveList();
    }

    static void Send(BillData bill) =>
        Util.CallMethod("Network", "SendReceiptValidating", [bill.type, bill.billData, bill.orderid, bill.key]);

    static void SaveList()
    {
        if (BILL_KEY != "")
            Preferences.Set(BILL_KEY, string.Join(';', bills.Keys));
        Preferences.Save();
    }

    static BillData? Read(string id)
    {
        if (!Preferences.Has(id))
            return null;
        try
        {
            return JsonSerializer.Deserialize<BillData>(Preferences.GetString(id));
        }
        catch (JsonException)
        {
            Util.LogError($"The receipt {id} can't be read");
            return null;
        }
    }
}
