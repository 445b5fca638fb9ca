/*
 * Checks which parts of an XML text survive reading, how elements are found and written out again,
 * and what is refused. Factory reads a whole text at once, while XmlReader goes node by node and
 * so delivers what stands before a mistake. Both report mistakes as XmlError with the line.
 */
#include "content/reading/XmlReader.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>

using namespace ThornwakeIsland::Data;

TEST(Xml, KeepsElementsAndTextOnly)
{
    pugi::xml_document document =
        Factory::CreateXmlDocument("\xEF\xBB\xBF<?xml version=\"1.0\"?>\n<want id=\"a\">\n  <!-- not <this> & that -->\n  <check/> "
                                   "<gain><one id=\"x\"/>a &amp; b<![CDATA[ & <c>]]></gain>\n</want>\n");
    // The byte order mark, the declaration, the comment and the blanks between elements are
    // dropped, but CDATA stays as it was written.
    EXPECT_EQ(Factory::OuterXml(document), "<want id=\"a\"><check/><gain><one id=\"x\"/>a &amp; b<![CDATA[ & <c>]]></gain></want>");
    EXPECT_STREQ(Factory::FindElement(document, "one").attribute("id").value(), "x");
    // The search includes the element it starts from.
    EXPECT_STREQ(Factory::FindElement(document.child("want"), "want").attribute("id").value(), "a");
    EXPECT_FALSE(Factory::FindElement(document, "trigger"));

    pugi::xml_document rule = Factory::CreateXmlDocument("<gain><unlock><one id=\"a\"/></unlock><lock/></gain>");
    // Unlike OuterXml, this form puts each tag on its own line without indentation, and a space
    // before "/>".
    EXPECT_EQ(Factory::CreateXmlString(rule.first_child()), "<gain>\n<unlock>\n<one id=\"a\" />\n</unlock>\n<lock />\n</gain>");
}

TEST(Xml, IsReadUpToAMistake)
{
    std::string read;
    XmlReader reader("<want>\n  <!-- not this -->\n  <check/>\n  <gain>some<one/></gain>\n  <lock></unlock>\n</want>");
    auto readOn = [&]
    {
        while (reader.Read()) read += std::string(reader.Node().name()) + reader.Node().value() + " ";
    };
    try
    {
        readOn();
        ADD_FAILURE() << "there is none";
    }
    catch (const XmlError& error)
    {
        // The wrong closing tag is on the fifth line of the text.
        EXPECT_EQ(error.Line, 5);
    }
    // Elements add their name and texts their value; comments and closing tags add nothing. The
    // element lock still arrives, because the mistake comes after its opening tag.
    EXPECT_EQ(read, "want check gain some one lock ");
    EXPECT_THROW(readOn(), XmlError) << "it gets no further";
}

struct BadXml
{
    const char* Text;
    const char* Message;
};

TEST(Xml, RefusesWhatIsNotWellFormed)
{
    for (const BadXml& c : {
             BadXml{"", "line 1: there is no element"},
             BadXml{" <!-- only this --> ", "line 1: there is no element"},
             BadXml{"<a>\n<b>\n</a>", "line 3: Start-end tags mismatch"},
             BadXml{"<a/>\n<b/>", "line 2: a second outermost element, <b>"},
             BadXml{"<a/> b", "line 1: text outside of the outermost element"},
             BadXml{"<a>\n<b id='1' x='2' id='3'/></a>", "line 2: <b> has the attribute id twice"},
             BadXml{"<a>\nsalt & pepper</a>", "line 2: \"&\" must be written \"&amp;\""},
             BadXml{"<a b='<!--'>text</a>", "line 1: \"<\" must be written \"&lt;\""},
             BadXml{"<a>&secret;</a>", "line 1: \"&\" must be written \"&amp;\""},
             BadXml{"<!DOCTYPE a [<!ENTITY b SYSTEM 'file:///etc/passwd'>]>\n<a/>", "line 1: a document type is not accepted"},
         })
    {
        try
        {
            Factory::CreateXmlDocument(c.Text);
            ADD_FAILURE() << "accepted: " << c.Text;
        }
        catch (const XmlError& error)
        {
            EXPECT_STREQ(error.what(), c.Message) << c.Text;
        }
    }
    std::string deep;
    for (int i = 0; i < 100000; ++i) deep += "<a>";
    for (int i = 0; i < 100000; ++i) deep += "</a>";
    // This text is well formed, so its depth of 100000 elements is the reason for the refusal.
    EXPECT_THROW(Factory::CreateXmlDocument(deep), XmlError);
}
