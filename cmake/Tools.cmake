# Programs of the build. tools/*.cpp are the programs, the folders below hold what they share and tests look at.
file(GLOB_RECURSE toolFiles CONFIGURE_DEPENDS tools/content/*.cpp)
add_library(tools STATIC ${toolFiles})
target_include_directories(tools PUBLIC ${CMAKE_SOURCE_DIR})
target_link_libraries(tools PUBLIC engine)
cmake_language(DEFER CALL target_link_libraries tools_tests PRIVATE tools)

foreach(program compile-content pack-texts remap-sheets)
    add_executable(${program} tools/${program}.cpp)
    target_link_libraries(${program} PRIVATE tools rules) # a change of a screen is none of the content
endforeach()

set(python /usr/bin/python3) # not the first on the path: only this one sees Debian's packages
set(fonts ${CMAKE_SOURCE_DIR}/assets/fonts/fonts.txt)
file(GLOB texts CONFIGURE_DEPENDS ${written}/*/texts.*.tsv)

# Documents and texts are checked whenever one of them or the program has changed.
file(GLOB documents CONFIGURE_DEPENDS ${written}/*/*.xml)
add_custom_command(OUTPUT ${made}/content/CookBookData
    COMMAND compile-content assets/content ${made}/content
    DEPENDS compile-content ${written}/subjects.txt ${documents} ${made}/localization/lang_en
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Checking and compiling the content" VERBATIM)

# Who tries out what they write needn't translate it first.
set(later "")
if(TRY_OUT)
    set(later ${CMAKE_BINARY_DIR}/untranslated.txt)
endif()
add_custom_command(OUTPUT ${made}/localization/lang_en
    COMMAND pack-texts assets/content assets/fonts/fonts.txt ${made}/localization ${later}
    DEPENDS pack-texts ${fonts} ${written}/subjects.txt ${texts}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Checking and packing the texts" VERBATIM)

# Everything that somebody names must be there. What nobody names is listed in unnamed.txt.
file(GLOB_RECURSE code CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/*.cpp ${CMAKE_SOURCE_DIR}/src/*.h)
file(GLOB named CONFIGURE_DEPENDS assets/pictures/* assets/sounds/* assets/shaders/*)
set(unnamed ${CMAKE_BINARY_DIR}/unnamed.txt)
add_custom_command(OUTPUT ${unnamed}
    COMMAND ${python} ${CMAKE_SOURCE_DIR}/tools/names.py > ${unnamed}.new
    COMMAND ${CMAKE_COMMAND} -E rename ${unnamed}.new ${unnamed}
    DEPENDS ${CMAKE_SOURCE_DIR}/tools/names.py ${code} ${documents} ${texts} ${named} ${CMAKE_SOURCE_DIR}/assets/later.txt
    COMMENT "Looking for every picture and sound that is named" VERBATIM)

add_custom_target(content ALL DEPENDS ${made}/content/CookBookData ${made}/localization/lang_en ${unnamed})
